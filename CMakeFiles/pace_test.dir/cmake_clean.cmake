file(REMOVE_RECURSE
  "CMakeFiles/pace_test.dir/cmake_pch.hxx.gch"
  "CMakeFiles/pace_test.dir/cmake_pch.hxx.gch.d"
  "CMakeFiles/pace_test.dir/units/nothing.cpp.o"
  "CMakeFiles/pace_test.dir/units/nothing.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/pace_test.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
