file(REMOVE_RECURSE
  "libfeature_player.a"
)
