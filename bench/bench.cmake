find_package(benchmark REQUIRED)

# bench/NAME.cpp is the program bench_NAME, with all of the game; bench/client/NAME.cpp also knows the window.
function(bench room)
  foreach(source ${ARGN})
    cmake_path(GET source STEM name)
    add_executable(bench_${name} EXCLUDE_FROM_ALL ${source})
    target_include_directories(bench_${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_compile_definitions(bench_${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}" BINARY_DIR="${CMAKE_BINARY_DIR}")
    target_link_libraries(bench_${name} PRIVATE crowd_bots ${room} benchmark::benchmark)
  endforeach()
endfunction()

file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/*.cpp)
bench(game ${sources})
if(TARGET client)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/client/*.cpp)
  bench(client ${sources})
  target_sources(bench_evening PRIVATE ${CMAKE_SOURCE_DIR}/tests/client/Taps.cpp)          # it plays with fingers, as the tests do
  target_link_libraries(bench_evening PRIVATE Qt6::Test)
endif()
