file(REMOVE_RECURSE
  "../bin/test_frame"
  "../bin/test_frame.pdb"
  "CMakeFiles/test_frame.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_frame.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/data.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/data.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/assets.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/assets.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/base.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/base.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/launch.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/launch.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/utils.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/qel/utils.cpp.o.d"
  "CMakeFiles/test_frame.dir/__/units/tests/vosk.cpp.o"
  "CMakeFiles/test_frame.dir/__/units/tests/vosk.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_frame.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
