# Sources are found by pattern: a new file or feature touches no shared list.

# room(NAME PACE pace IN folders... USES libraries... [FILE_BY_FILE]): makes a static library of all sources in the
# folders. There may be none yet.
function(room name)
  cmake_parse_arguments(ARG "FILE_BY_FILE" "PACE" "IN;USES" ${ARGN})
  set(sources)
  foreach(folder ${ARG_IN})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(sources)
    if(NOT ARG_FILE_BY_FILE)
      units(sources)
    endif()
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${ARG_USES})
    our_code(${name} ${ARG_PACE})
  else()
    add_library(${name} INTERFACE)
    target_include_directories(${name} INTERFACE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} INTERFACE ${ARG_USES})
  endif()
endfunction()

function(our_code target pace)
  use_pace(${target} ${pace})
  target_compile_options(${target} PRIVATE -Wall -Wextra $<$<BOOL:${STRICT}>:-Werror> -Wno-missing-field-initializers)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    target_compile_options(${target} PRIVATE
      # Clang warns of these, but they are meant so: `class` in a declaration and `struct` in the definition, a function
      # with the same name as one of the base class, and an object held by value although its class has subclasses.
      -Wno-mismatched-tags -Wno-overloaded-virtual -Wno-delete-non-abstract-non-virtual-dtor)
  elseif(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
    target_compile_options(${target} PRIVATE
      # A class may have members whose types are in an unnamed namespace. GCC warns of it if the file is included by
      # another one, as `units` in Speed.cmake does.
      -Wno-subobject-linkage
      # GCC 12 sometimes warns of faults in std::string and std::optional that aren't there.
      -Wno-restrict -Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized)
    if(CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
      # GCC 13 warns of each reference that a function with a temporary argument returns, as if it referred to that
      # argument. Like Clang, it also warns of functions with the same name as one of the base class.
      target_compile_options(${target} PRIVATE -Wno-dangling-reference -Wno-overloaded-virtual)
    endif()
  endif()
endfunction()

# feature_rooms(FOLDER USES libraries...): makes a library for each group of features, and the target `features` of all.
function(feature_rooms folder)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  file(GLOB folders CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/${folder} ${CMAKE_SOURCE_DIR}/${folder}/*)
  add_library(features INTERFACE)
  set(libraries)
  foreach(feature ${folders})
    if(IS_DIRECTORY ${CMAKE_SOURCE_DIR}/${folder}/${feature})
      room(feature_${feature} PACE brisk IN ${folder}/${feature} USES ${ARG_USES})
      get_target_property(kind feature_${feature} TYPE)
      if(kind STREQUAL STATIC_LIBRARY)
        list(APPEND libraries feature_${feature})
      endif()
    endif()
  endforeach()
  if(libraries)
    # The groups use features of each other, so the linker must search their libraries repeatedly.
    target_link_libraries(features INTERFACE "$<LINK_GROUP:RESCAN,${libraries}>")
  endif()
  target_link_libraries(features INTERFACE ${ARG_USES})
endfunction()

# written_list(OUTPUT ARRAY TYPE HEADER files...): writes a source file with an array of all `k<Name>` that the files
# `<Name>.cpp` define. The array ends with nullptr.
function(written_list output array type header)
  set(declarations "")
  set(names "")
  foreach(file ${ARGN})
    get_filename_component(name ${file} NAME_WE)
    string(APPEND declarations "extern const ${type} k${name};\n")
    string(APPEND names "    &k${name},\n")
  endforeach()
  file(CONFIGURE OUTPUT ${output} CONTENT "// Written by CMake.
#include \"${header}\"

${declarations}
const ${type}* const ${array}[] = {
${names}    nullptr,
};
")
endfunction()

# Makes the library `game`, which programs with the whole game link. It has the list of all modules: the records
# `k<Name>Module` of all files `<Name>Module.cpp`.
function(module_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/*Module.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/ModuleList.cpp)
  written_list(${list} kAllModules ModuleRecord vosk/ModuleRecord.h ${files})
  add_library(game STATIC ${list})
  target_link_libraries(game PUBLIC features dev battle_view story toolkit)
endfunction()

# Adds the list of all that the server answers: `k<Topic>Operations` of each file `<Topic>Operations.cpp` in server/.
function(operation_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/server/?*Operations.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/OperationList.cpp)
  written_list(${list} kAllOperations Operations server/core/Operations.h ${files})
  target_sources(game_server PRIVATE ${list})
endfunction()

# Adds the list of all that makes heroes stronger: `k<Name>Strength` of each file `<Name>Strength.cpp` in the rules.
function(strength_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/qel/rules/strength/sources/*Strength.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/StrengthList.cpp)
  written_list(${list} kAllStrengthSources StrengthSource qel/rules/strength/StrengthSource.h ${files})
  target_sources(rules PRIVATE ${list})
endfunction()

# Writes the function `allSkills`, which calls `addSkillsOf<Name>` of every skill script `<Name>.cpp` in src/skills.
function(skill_list)
  file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/skills/*/*.cpp ${CMAKE_SOURCE_DIR}/src/skills/*/*/*.cpp)
  list(SORT files)
  set(declarations "")
  set(calls "")
  foreach(file ${files})
    get_filename_component(script ${file} NAME_WE)
    string(APPEND declarations "void addSkillsOf${script}(SkillLibrary& library);\n")
    string(APPEND calls "    addSkillsOf${script}(skills);\n")
  endforeach()
  set(list ${CMAKE_BINARY_DIR}/AllSkills.cpp)
  file(CONFIGURE OUTPUT ${list} CONTENT "// Written by CMake.
#include \"skills/AllSkills.h\"

#include \"qel/battle/core/skills/SkillLibrary.h\"

${declarations}
const SkillLibrary& allSkills() {
  static const SkillLibrary library = [] {
    SkillLibrary skills;
${calls}    return skills;
  }();
  return library;
}
")
  target_sources(skills PRIVATE ${list})
endfunction()

# programs(FOLDER PACE pace USES libraries...): makes a program in build/bin from each .cpp file in the folder, and from
# each subfolder with a main.cpp. The program has the name of the file or subfolder.
function(programs folder)
  cmake_parse_arguments(ARG "" "PACE" "USES" ${ARGN})
  file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp ${CMAKE_SOURCE_DIR}/${folder}/*/main.cpp)
  foreach(sources ${files})
    get_filename_component(name ${sources} NAME_WE)
    if(name STREQUAL main)
      get_filename_component(home ${sources} DIRECTORY)
      get_filename_component(name ${home} NAME)
      file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${home}/*.cpp)
      units(sources)
    endif()
    if(NOT TARGET ${name})
      add_executable(${name} ${sources})
      target_link_libraries(${name} PRIVATE ${ARG_USES})
      our_code(${name} ${ARG_PACE})
    endif()
  endforeach()
endfunction()

# Defines SOURCE_DIR and BUILD_DIR for tests. The paths are relative, so that several checkouts can share the files in
# ccache. Each test program starts by changing to the source folder.
function(test_folders target)
  file(RELATIVE_PATH build ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR})
  target_compile_definitions(${target} PRIVATE SOURCE_DIR="." BUILD_DIR="${build}")
endfunction()

# test_room(NAME IN folders... USES libraries... [SHARDS n]): makes a test program that runs in n parts at once.
function(test_room name)
  cmake_parse_arguments(ARG "" "SHARDS" "IN;USES" ${ARGN})
  set(sources)
  foreach(folder ${ARG_IN})
    get_filename_component(folder ${CMAKE_SOURCE_DIR}/tests/${folder} ABSOLUTE)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  # If several test programs name folders around a file, it belongs to the first one.
  get_property(taken GLOBAL PROPERTY TAKEN_TESTS)
  list(REMOVE_ITEM sources ${taken} "")
  list(FILTER sources EXCLUDE REGEX "/tests/(support/.*|EveryTest\\.cpp|InSourceFolder\\.cpp)$")
  set_property(GLOBAL APPEND PROPERTY TAKEN_TESTS ${sources})
  if(NOT sources)
    return()
  endif()
  units(sources)
  add_executable(test_${name} ${sources} ${CMAKE_SOURCE_DIR}/tests/InSourceFolder.cpp)
  target_include_directories(test_${name} PRIVATE ${CMAKE_SOURCE_DIR})
  test_folders(test_${name})
  target_link_libraries(test_${name} PRIVATE every_test ${ARG_USES} GTest::gmock GTest::gtest_main)
  our_code(test_${name} test)
  if(NOT ARG_SHARDS)
    set(ARG_SHARDS 1)
  endif()
  math(EXPR last "${ARG_SHARDS} - 1")
  foreach(shard RANGE ${last})
    add_test(NAME ${name}.${shard} COMMAND test_${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name}.${shard} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${ARG_SHARDS};GTEST_SHARD_INDEX=${shard};GTEST_BRIEF=1")
  endforeach()
endfunction()
