# Empty compiler generated dependencies file for database.
# This may be replaced when dependencies are built.
