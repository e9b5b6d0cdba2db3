file(REMOVE_RECURSE
  "../bin/pack_data"
  "../bin/pack_data.pdb"
  "CMakeFiles/pack_data.dir/__/units/tools/src/pack_data.cpp.o"
  "CMakeFiles/pack_data.dir/__/units/tools/src/pack_data.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/pack_data.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
