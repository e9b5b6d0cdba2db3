file(REMOVE_RECURSE
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/chat/view/lines.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/community/view.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/friend/view.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/mailbox/view.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/rank/view.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share.cpp.o.d"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o"
  "CMakeFiles/feature_social.dir/units/src/qel/gameplay/social/share/view.cpp.o.d"
  "libfeature_social.a"
  "libfeature_social.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/feature_social.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
