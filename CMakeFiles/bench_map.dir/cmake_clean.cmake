file(REMOVE_RECURSE
  "CMakeFiles/bench_map.dir/bench/bench_map.cpp.o"
  "CMakeFiles/bench_map.dir/bench/bench_map.cpp.o.d"
  "bin/bench_map"
  "bin/bench_map.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_map.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
