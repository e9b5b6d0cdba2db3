file(REMOVE_RECURSE
  "libbattle_core.a"
)
