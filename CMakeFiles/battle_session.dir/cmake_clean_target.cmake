file(REMOVE_RECURSE
  "libbattle_session.a"
)
