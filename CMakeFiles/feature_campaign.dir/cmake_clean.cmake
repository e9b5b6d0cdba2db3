file(REMOVE_RECURSE
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o.d"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o"
  "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o.d"
  "libfeature_campaign.a"
  "libfeature_campaign.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/feature_campaign.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
