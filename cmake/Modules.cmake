# A module is a folder under source/. Each module becomes one static library, and can include only headers of the modules that
# it lists.

find_package(PkgConfig REQUIRED)

# Adds the current folder as a module. Examples:
#
#   quorvane_module(engine LIBRARIES sdl2 freetype2)
#   quorvane_module(ui USES utils engine)
#   quorvane_module(hidden-object/core USES game-bridge engine)   # the library is called hidden-object-core
#
# USES              modules whose headers this module may include. The build checks this
# DEVELOPMENT_USES  modules that it may include only in development builds
# LIBRARIES         pkg-config names of installed libraries
#
# A main.cpp in the folder is not part of the library.
function(quorvane_module folder)
  cmake_parse_arguments(PARSE_ARGV 1 module "" "" "USES;DEVELOPMENT_USES;LIBRARIES")
  string(REPLACE / - name ${folder})
  string(REPLACE / - used_libraries "${module_USES}")
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h)
  list(FILTER sources EXCLUDE REGEX "/main.cpp$")
  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/source)
  target_link_libraries(${name} PUBLIC ${used_libraries})
  if(CMAKE_BUILD_TYPE STREQUAL Development)
    target_link_libraries(${name} PUBLIC ${module_DEVELOPMENT_USES})
  endif()
  list(APPEND module_USES ${module_DEVELOPMENT_USES})
  if(module_LIBRARIES)
    pkg_check_modules(${name}_libraries REQUIRED IMPORTED_TARGET ${module_LIBRARIES})
    target_link_libraries(${name} PUBLIC PkgConfig::${name}_libraries)
  endif()
  quorvane_precompile(${name})
  quorvane_check_includes(${name} "${module_USES}" "${sources}")
endfunction()

# Lets the target use the engine's precompiled header. It contains many headers of the standard library, JSON, the maths types
# and the basic headers of the engine.
function(quorvane_precompile target)
  if(target STREQUAL engine)
    target_precompile_headers(engine PRIVATE [["engine/Precompiled.h"]])  # a relative path, so that ccache works in every checkout
  else()
    target_precompile_headers(${target} REUSE_FROM engine)
  endif()
endfunction()

# Stops the build if the module includes a header of a module that it doesn't list. See CheckIncludes.cmake.
function(quorvane_check_includes name uses sources)
  set(stamp ${CMAKE_CURRENT_BINARY_DIR}/${name}-includes.stamp)
  add_custom_command(
    OUTPUT ${stamp}
    COMMAND ${CMAKE_COMMAND} -DMODULE=${name} "-DUSES=${uses}" -DFOLDER=${CMAKE_CURRENT_SOURCE_DIR}
            -DSOURCE=${CMAKE_SOURCE_DIR}/source -DSTAMP=${stamp} -P ${CMAKE_SOURCE_DIR}/cmake/CheckIncludes.cmake
    DEPENDS ${sources} ${CMAKE_SOURCE_DIR}/cmake/CheckIncludes.cmake
    VERBATIM)
  add_custom_target(${name}-includes DEPENDS ${stamp})
  add_dependencies(${name} ${name}-includes)
endfunction()
