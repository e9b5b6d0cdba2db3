
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/eventPoint.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/eventPoint/view.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/eventPoint/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/adventure.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/adventure/view.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/adventure/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/hard.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/hard.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view/elements.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/elements.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view/map.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/map.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view/page.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/page.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view/point.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/point.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/stage/view/result.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/stage/view/result.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/campaign/story.cpp" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o" "gcc" "CMakeFiles/feature_campaign.dir/units/src/qel/gameplay/campaign/story.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/battle_view.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/story.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_session.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/toolkit.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/vosk.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
