
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/social/chat.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/chat/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/chat/view/lines.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/community.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/community/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/friend.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/friend/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/mailbox.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/mailbox/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/rank.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/rank/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/share.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/social/share/view.cpp" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o" "gcc" "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o.d"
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
