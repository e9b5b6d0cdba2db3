file(REMOVE_RECURSE
  "libgame_server.a"
)
