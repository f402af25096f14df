# Compiler settings for all targets. Uses ccache and the linker mold if they are installed, because they make builds faster.

# GCC is not supported: GCC 12 destroys temporary objects in a co_await expression twice.
if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang" OR CMAKE_CXX_COMPILER_VERSION VERSION_LESS 16)
  message(FATAL_ERROR "Quorvane is built with Clang 16 or later, not with ${CMAKE_CXX_COMPILER_ID} "
                      "${CMAKE_CXX_COMPILER_VERSION}. Choose the compiler like this: CXX=clang++ cmake --fresh --preset release. "
                      "If clang++ is too old, add the version: CXX=clang++-22.")
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

option(QUORVANE_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

set(CMAKE_CXX_FLAGS_DEVELOPMENT "-O1 -g1 -DQUORVANE_DEVELOPMENT" CACHE STRING "" FORCE)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG" CACHE STRING "" FORCE)
# Warnings about deprecated functions are off: the newest versions of the libraries deprecate functions that have no
# replacement in the oldest supported versions.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-deprecated-declarations)

if(QUORVANE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile ${CMAKE_SOURCE_DIR})
  add_compile_options(-Xclang -fno-pch-timestamp)
  # Pass only the precompiled header. CMake would also pass the full path of its source, and then two checkouts could not
  # share the cached results.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# Each program gets the list of all shared libraries that its modules need. Link only those that the program really uses.
add_link_options(-Wl,--as-needed)

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
