file(REMOVE_RECURSE
  "CMakeFiles/bench_heroes.dir/bench/bench_heroes.cpp.o"
  "CMakeFiles/bench_heroes.dir/bench/bench_heroes.cpp.o.d"
  "bin/bench_heroes"
  "bin/bench_heroes.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_heroes.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
