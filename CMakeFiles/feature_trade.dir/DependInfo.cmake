
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/offers.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/offers.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/offers.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/offers.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/offers.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/payment.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/payment.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/payment.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/payment.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/payment.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/valuedMember.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/valuedMember.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/valuedMember.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/valuedMember.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/valuedMember.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/view.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/view/offers.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/offers.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/offers.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/offers.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/offers.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/view/popups.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recharge/view/tabs.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/tabs.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/tabs.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/tabs.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recharge/view/tabs.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/events.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/events.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/events.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/events.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/events.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/view/pages.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/pages.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/pages.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/pages.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/pages.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/view/parts.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/parts.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/parts.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/parts.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/parts.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/view/popups.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/view/prize.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/prize.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/prize.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/prize.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/prize.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/recruit/view/results.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/results.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/results.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/results.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/recruit/view/results.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/mintage.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/mintage.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/mintage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/mintage.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/mintage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/skin.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/skin.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/skin.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/skin.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/skin.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/supply.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/supply.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/supply.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/supply.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/supply.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/view.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/view/component.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/component.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/component.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/component.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/component.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/trade/shop/view/popups.cpp" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/popups.cpp.o" "gcc" "CMakeFiles/feature_trade.dir/units/src/qel/gameplay/trade/shop/view/popups.cpp.o.d"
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
