file(REMOVE_RECURSE
  "CMakeFiles/bench_places.dir/bench/bench_places.cpp.o"
  "CMakeFiles/bench_places.dir/bench/bench_places.cpp.o.d"
  "bin/bench_places"
  "bin/bench_places.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_places.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
