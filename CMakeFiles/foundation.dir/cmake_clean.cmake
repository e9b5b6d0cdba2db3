file(REMOVE_RECURSE
  "CMakeFiles/foundation.dir/units/src/foundation.cpp.o"
  "CMakeFiles/foundation.dir/units/src/foundation.cpp.o.d"
  "CMakeFiles/foundation.dir/units/src/foundation/dunmar.cpp.o"
  "CMakeFiles/foundation.dir/units/src/foundation/dunmar.cpp.o.d"
  "libfoundation.a"
  "libfoundation.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/foundation.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
