file(REMOVE_RECURSE
  "libbattle_view.a"
)
