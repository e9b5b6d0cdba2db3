file(REMOVE_RECURSE
  "CMakeFiles/qel-server.dir/src/main/qel-server.cpp.o"
  "CMakeFiles/qel-server.dir/src/main/qel-server.cpp.o.d"
  "bin/qel-server"
  "bin/qel-server.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/qel-server.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
