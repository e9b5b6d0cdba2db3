file(REMOVE_RECURSE
  "CMakeFiles/bench_frame.dir/bench/bench_frame.cpp.o"
  "CMakeFiles/bench_frame.dir/bench/bench_frame.cpp.o.d"
  "bin/bench_frame"
  "bin/bench_frame.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_frame.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
