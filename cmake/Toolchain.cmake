# Compiler settings shared by every target, and the quick tools (ccache, mold) where the machine has them.

# GCC 12 destroys temporaries of a co_await twice.
if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang" OR CMAKE_CXX_COMPILER_VERSION VERSION_LESS 16)
  message(FATAL_ERROR "Quorvane is built with Clang 16 or later, not with ${CMAKE_CXX_COMPILER_ID} "
                      "${CMAKE_CXX_COMPILER_VERSION}. Name one so: CXX=clang++ cmake --fresh --preset ... "
                      "Where clang++ is an older one, add the version, as in CXX=clang++-22.")
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

option(QUORVANE_SANITIZE "Build with address and undefined-behaviour checks" OFF)

set(CMAKE_CXX_FLAGS_DEVELOPMENT "-O1 -g1 -DQUORVANE_DEVELOPMENT" CACHE STRING "" FORCE)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG" CACHE STRING "" FORCE)
# What the newest libraries call deprecated can be all that the oldest have.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-deprecated-declarations)

if(QUORVANE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile ${CMAKE_SOURCE_DIR})
  add_compile_options(-Xclang -fno-pch-timestamp)
  # Without the full path of the header itself, which would keep two checkouts from sharing what is cached.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# Modules name the libraries of all their parts, and a program may use none of some.
add_link_options(-Wl,--as-needed)

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
