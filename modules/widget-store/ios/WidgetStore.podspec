Pod::Spec.new do |s|
  s.name = 'WidgetStore'
  s.version = '1.0.0'
  s.summary = 'What widgets show'
  s.author = ''
  s.homepage = 'https://example.com'
  s.platforms = { :ios => '16.4' }
  s.swift_version = '5.9'
  s.source = { git: '' }
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.source_files = '**/*.swift'
end
