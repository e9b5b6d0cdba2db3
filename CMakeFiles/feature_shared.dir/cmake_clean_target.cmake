file(REMOVE_RECURSE
  "libfeature_shared.a"
)
