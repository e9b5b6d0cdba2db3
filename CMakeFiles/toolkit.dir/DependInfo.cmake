
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/assets.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/actions.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/actions.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/actions.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/actions.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/actions.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/clips.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/clips.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/clips.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/clips.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/clips.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/icons.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/icons.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/icons.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/icons.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/icons.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/popups.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/popups.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/popups.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/roles.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/roles.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/roles.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/roles.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/roles.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/rows.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/rows.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/rows.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/rows.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/rows.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/style.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/style.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/style.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/style.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/style.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/tips.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/tips.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/tips.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/tips.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/tips.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/assets/widgets.cpp" "CMakeFiles/toolkit.dir/units/src/qel/assets/widgets.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/widgets.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/assets/widgets.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/assets/widgets.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/config.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/config.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/config.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/config.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/config.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/game.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/game.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/game.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/game.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/game.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/scene.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/scene.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/scene.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/scene.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/scene.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/server.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/server.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/server.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/server.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/server.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/systems.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/systems.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/systems.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/systems.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/systems.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/text.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/text.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/text.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/text.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/text.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/base/view.cpp" "CMakeFiles/toolkit.dir/units/src/qel/base/view.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/base/view.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/base/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/launch.cpp" "CMakeFiles/toolkit.dir/units/src/qel/launch.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/launch.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/launch/login.cpp" "CMakeFiles/toolkit.dir/units/src/qel/launch/login.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch/login.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/launch/login.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch/login.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/launch/login/view.cpp" "CMakeFiles/toolkit.dir/units/src/qel/launch/login/view.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch/login/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/launch/login/view.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/launch/login/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/utils.cpp" "CMakeFiles/toolkit.dir/units/src/qel/utils.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/utils.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/utils/links.cpp" "CMakeFiles/toolkit.dir/units/src/qel/utils/links.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/links.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/utils/links.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/links.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/utils/loading.cpp" "CMakeFiles/toolkit.dir/units/src/qel/utils/loading.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/loading.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/utils/loading.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/loading.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/utils/toast.cpp" "CMakeFiles/toolkit.dir/units/src/qel/utils/toast.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/toast.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/toolkit.dir/units/src/qel/utils/toast.cpp.o" "gcc" "CMakeFiles/toolkit.dir/units/src/qel/utils/toast.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/vosk.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
