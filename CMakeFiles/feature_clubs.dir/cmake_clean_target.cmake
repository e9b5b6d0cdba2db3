file(REMOVE_RECURSE
  "libfeature_clubs.a"
)
