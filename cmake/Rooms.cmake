# Sources are found by pattern: a new file or feature touches no shared list.

# room(NAME PACE pace IN folders... USES libraries... [FILE_BY_FILE]): one static library; an empty folder is an empty
# room.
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
      # Of what GCC doesn't mind, and is meant so: `class` announced and `struct` defined, a function beside its base's
      # of the same name, and a class with heirs that is held by value.
      -Wno-mismatched-tags -Wno-overloaded-virtual -Wno-delete-non-abstract-non-virtual-dtor)
  elseif(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
    target_compile_options(${target} PRIVATE
      # A class may hold types of its file's unnamed namespace, also when a unit includes that file.
      -Wno-subobject-linkage
      # Depending on what it inlines, GCC 12 sees faults in std::string and std::optional that aren't there.
      -Wno-restrict -Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized)
    if(CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
      # It takes each reference that comes out of a function with a temporary argument for one to that argument, and
      # minds the functions beside their base's, as Clang does.
      target_compile_options(${target} PRIVATE -Wno-dangling-reference -Wno-overloaded-virtual)
    endif()
  endif()
endfunction()

# One library for each group of features; together they are the target `features`.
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
    # Features reach each other through their Systems, in any order.
    target_link_libraries(features INTERFACE "$<LINK_GROUP:RESCAN,${libraries}>")
  endif()
  target_link_libraries(features INTERFACE ${ARG_USES})
endfunction()

# written_list(OUTPUT ARRAY TYPE HEADER files...): a source with the array of all `k<Name>` that the
# files `<Name>.cpp` define, ending with nullptr.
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

# Everything that a program with the whole game links, with the list of all `k<Name>Module` records
# found in `<Name>Module.cpp` files.
function(module_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/*Module.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/ModuleList.cpp)
  written_list(${list} kAllModules ModuleRecord vosk/ModuleRecord.h ${files})
  add_library(game STATIC ${list})
  target_link_libraries(game PUBLIC features dev battle_view story toolkit)
endfunction()

# What the server's topics answer: `k<Topic>Operations` from each `<Topic>Operations.cpp` under server/.
function(operation_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/server/?*Operations.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/OperationList.cpp)
  written_list(${list} kAllOperations Operations server/core/Operations.h ${files})
  target_sources(game_server PRIVATE ${list})
endfunction()

# What makes heroes stronger: `k<Name>Strength` from each `<Name>Strength.cpp` among the rules' sources of strength.
function(strength_list)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/qel/rules/strength/sources/*Strength.cpp)
  list(SORT files)
  set(list ${CMAKE_BINARY_DIR}/StrengthList.cpp)
  written_list(${list} kAllStrengthSources StrengthSource qel/rules/strength/StrengthSource.h ${files})
  target_sources(rules PRIVATE ${list})
endfunction()

# Calls `addSkillsOf<Name>` of every skill script `<Name>.cpp` in the folders under src/skills.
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

# programs(FOLDER PACE pace USES libraries...): one program in build/bin for each .cpp file of the folder, and for each
# folder in it that has a main.cpp, named after it.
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

# SOURCE_DIR and BUILD_DIR for tests. They are relative, so that checkouts share what ccache keeps; each
# test program starts by going to the source folder.
function(test_folders target)
  file(RELATIVE_PATH build ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR})
  target_compile_definitions(${target} PRIVATE SOURCE_DIR="." BUILD_DIR="${build}")
endfunction()

# test_room(NAME IN folders... USES libraries... [SHARDS n]): one test program, run in n parts at once.
function(test_room name)
  cmake_parse_arguments(ARG "" "SHARDS" "IN;USES" ${ARGN})
  set(sources)
  foreach(folder ${ARG_IN})
    get_filename_component(folder ${CMAKE_SOURCE_DIR}/tests/${folder} ABSOLUTE)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  # A file belongs to the first program that names a folder around it.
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
    set_tests_properties(${name}.${shard} PROPERTIES TIMEOUT 600
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${ARG_SHARDS};GTEST_SHARD_INDEX=${shard};GTEST_BRIEF=1")
  endforeach()
endfunction()
