# A module is a folder under source/ that builds to one library and sees only the modules that it names.

find_package(PkgConfig REQUIRED)

# quorvane_module(engine LIBRARIES sdl2 freetype2)
# quorvane_module(ui USES utils engine)
# quorvane_module(hidden-object/core USES game-bridge engine), whose library is called hidden-object-core
#
# USES      the modules whose headers this one may include (checked on every build)
# DEVELOPMENT_USES  those that only development builds have
# LIBRARIES pkg-config names of installed libraries
#
# A main.cpp is left to the program that is built from the module.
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
  quorvane_check_borders(${name} "${module_USES}" "${sources}")
endfunction()

# The standard library, JSON, the maths types and the core of the engine are parsed once, by the engine, and reused by all.
function(quorvane_precompile target)
  if(target STREQUAL engine)
    target_precompile_headers(engine PRIVATE [["engine/Precompiled.h"]])  # by no full path, for ccache
  else()
    target_precompile_headers(${target} REUSE_FROM engine)
  endif()
endfunction()

# Fails the build, naming the line, when a module includes another one that it does not use.
function(quorvane_check_borders name uses sources)
  set(stamp ${CMAKE_CURRENT_BINARY_DIR}/${name}-borders.stamp)
  add_custom_command(
    OUTPUT ${stamp}
    COMMAND ${CMAKE_COMMAND} -DMODULE=${name} "-DUSES=${uses}" -DFOLDER=${CMAKE_CURRENT_SOURCE_DIR}
            -DSOURCE=${CMAKE_SOURCE_DIR}/source -DSTAMP=${stamp} -P ${CMAKE_SOURCE_DIR}/cmake/CheckBorders.cmake
    DEPENDS ${sources} ${CMAKE_SOURCE_DIR}/cmake/CheckBorders.cmake
    VERBATIM)
  add_custom_target(${name}-borders DEPENDS ${stamp})
  add_dependencies(${name} ${name}-borders)
endfunction()
