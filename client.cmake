# The window and everything in it. Only this target and the tools know Qt.
find_package(Qt6Keychain REQUIRED)
find_package(Qt6 6.4 REQUIRED COMPONENTS DBus Gui Multimedia Quick ShaderTools Test)

set(home ${CMAKE_SOURCE_DIR}/src/client)
file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${home}/*.h ${home}/*.cpp)
file(GLOB_RECURSE layouts CONFIGURE_DEPENDS ${home}/*.qml)
file(GLOB pictures CONFIGURE_DEPENDS ${home}/controls/art/*.png ${home}/controls/fonts/*.?tf)
# Layouts find each other by name alone, in whatever folder they lie.
foreach(file ${layouts})
  get_filename_component(name ${file} NAME)
  set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${name})
endforeach()
foreach(file ${pictures})
  file(RELATIVE_PATH name ${home}/controls ${file})
  set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${name})
endforeach()
set_source_files_properties(${home}/controls/Theme.qml PROPERTIES QT_QML_SINGLETON_TYPE TRUE)

# Qt's moc is not asked again by itself when a header comes or goes.
if(NOT "${sources}" STREQUAL "${CLIENT_SOURCES}")
  file(REMOVE ${CMAKE_BINARY_DIR}/client_autogen/timestamp)
  set(CLIENT_SOURCES "${sources}" CACHE INTERNAL "")
endif()
qt_add_library(client STATIC)
set_target_properties(client PROPERTIES AUTOMOC ON)
qt_add_qml_module(client URI Game VERSION 1.0 OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/Game RESOURCE_PREFIX / NO_PLUGIN
  QML_FILES ${layouts} RESOURCES ${pictures} SOURCES ${sources})
# Compiled layouts are many small files below the same long headers: six together take as long as one.
get_target_property(compiled client SOURCES)
list(FILTER compiled INCLUDE REGEX "/qmlcache/.*_qml\\.cpp$")
set(number 0)
foreach(file ${compiled})
  math(EXPR group "${number} / 6")
  math(EXPR number "${number} + 1")
  set_source_files_properties(${file} PROPERTIES UNITY_GROUP layouts${group})
endforeach()
set_target_properties(client PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
qt_add_shaders(client shaders BATCHABLE PREFIX / BASE ${home}/world
  FILES ${home}/world/shaders/ground.vert ${home}/world/shaders/ground.frag ${home}/world/shaders/sprites.vert ${home}/world/shaders/sprites.frag)
# The generated list of QML types includes headers by their bare names.
file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${home}/*)
list(FILTER folders EXCLUDE REGEX "\\.[a-z]+$")
target_include_directories(client PRIVATE ${folders} ${home})
target_compile_definitions(client PUBLIC PACKED_FOLDER="${CMAKE_BINARY_DIR}/sprites")
target_link_libraries(client PUBLIC game art vorbisfile Qt6::DBus Qt6::Multimedia Qt6::Quick Qt6::GuiPrivate Qt6::QuickPrivate Qt6Keychain::Qt6Keychain)
add_dependencies(client sprites)
precompile(client src/client/Precompiled.h)

qt_add_executable(vaelmoor src/main.cpp)
target_include_directories(vaelmoor PRIVATE src)
target_link_libraries(vaelmoor PRIVATE client)
target_link_options(vaelmoor PRIVATE -rdynamic)                 # stack traces name functions
