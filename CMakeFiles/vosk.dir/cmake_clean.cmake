file(REMOVE_RECURSE
  "CMakeFiles/vosk.dir/units/src/vosk.cpp.o"
  "CMakeFiles/vosk.dir/units/src/vosk.cpp.o.d"
  "libvosk.a"
  "libvosk.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/vosk.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
