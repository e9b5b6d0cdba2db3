# Keeps the build short: by a cache that all checkouts share, a fast linker, precompiled standard headers, by compiling
# the files of a folder as one, and by optimising only the code that the game spends its time in.

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
# Object files mustn't contain the checkout's folder, so that other checkouts can use them from the cache.
add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}=.)
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

set(standard_headers
  <algorithm> <array> <cmath> <deque> <functional> <map> <memory> <numeric> <optional> <set> <span> <stdexcept> <string>
  <string_view> <unordered_map> <unordered_set> <variant> <vector>)

option(FILE_BY_FILE "Compile each source by itself, which shows those that lack an include" OFF)
# Precompiled headers would hide a missing include.
set(CMAKE_DISABLE_PRECOMPILE_HEADERS ${FILE_BY_FILE})

# pace(NAME OPTION headers...): defines a way to compile targets: how much the compiler optimises, and the precompiled
# headers.
function(pace name option)
  if(FILE_BY_FILE)
    set(option -O0)
  endif()
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/units/nothing.cpp CONTENT "")
  add_library(pace_${name} OBJECT ${CMAKE_BINARY_DIR}/units/nothing.cpp)
  target_compile_options(pace_${name} PRIVATE ${option})
  target_precompile_headers(pace_${name} PRIVATE ${standard_headers} ${ARGN})
  # Precompiled headers are never twice the same, byte by byte. ccache compares this text instead.
  foreach(ending gch pch)
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/pace_${name}.dir/cmake_pch.hxx.${ending}.sum
      CONTENT "${CMAKE_CXX_COMPILER_VERSION} ${standard_headers} ${ARGN}")
  endforeach()
  set(pace_option_${name} ${option} PARENT_SCOPE)
endfunction()

function(use_pace target name)
  target_compile_options(${target} PRIVATE ${pace_option_${name}})
  target_precompile_headers(${target} REUSE_FROM pace_${name})
endfunction()

# units(VARIABLE): writes one source for each folder, which includes all sources of that folder, and puts these files
# into the variable. The folders model/, service/ and controller/ of a feature count as the feature's own folder.
function(units variable)
  if(FILE_BY_FILE)
    return()
  endif()
  set(folders)
  foreach(source ${${variable}})
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    get_filename_component(folder ${path} DIRECTORY)
    string(REGEX REPLACE "/(model|service|controller)$" "" folder ${folder})
    list(APPEND folders ${folder})
    string(APPEND includes_${folder} "#include \"${path}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES folders)
  set(written)
  foreach(folder ${folders})
    set(unit ${CMAKE_BINARY_DIR}/units/${folder}.cpp)
    file(CONFIGURE OUTPUT ${unit} CONTENT "// Written by CMake.\n${includes_${folder}}")
    list(APPEND written ${unit})
  endforeach()
  set(${variable} ${written} PARENT_SCOPE)
endfunction()
