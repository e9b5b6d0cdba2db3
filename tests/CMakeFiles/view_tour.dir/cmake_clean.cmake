file(REMOVE_RECURSE
  "CMakeFiles/view_tour.dir/__/units/tests/tour.cpp.o"
  "CMakeFiles/view_tour.dir/__/units/tests/tour.cpp.o.d"
  "libview_tour.a"
  "libview_tour.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/view_tour.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
