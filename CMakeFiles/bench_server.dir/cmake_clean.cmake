file(REMOVE_RECURSE
  "CMakeFiles/bench_server.dir/units/bench/bench_server.cpp.o"
  "CMakeFiles/bench_server.dir/units/bench/bench_server.cpp.o.d"
  "bin/bench_server"
  "bin/bench_server.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_server.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
