file(REMOVE_RECURSE
  "libfeature_heroes.a"
)
