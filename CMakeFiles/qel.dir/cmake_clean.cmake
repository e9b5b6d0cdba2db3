file(REMOVE_RECURSE
  "CMakeFiles/qel.dir/src/main/qel.cpp.o"
  "CMakeFiles/qel.dir/src/main/qel.cpp.o.d"
  "bin/qel"
  "bin/qel.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/qel.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
