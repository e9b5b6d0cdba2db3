file(REMOVE_RECURSE
  "libfeature_lobby.a"
)
