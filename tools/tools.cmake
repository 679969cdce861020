# Each tool is a folder with a CMakeLists.txt of its own.
file(GLOB tools CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*/CMakeLists.txt)
foreach(tool ${tools})
  get_filename_component(folder ${tool} DIRECTORY)
  add_subdirectory(${folder})
endforeach()

if(TARGET vaelmoor)
  add_test(NAME Play.OneCommandShowsTheGame COMMAND ${CMAKE_SOURCE_DIR}/tests/play.sh)
  add_test(NAME Package.RunsWithoutTheCheckout COMMAND ${CMAKE_SOURCE_DIR}/tests/package.sh)
endif()
