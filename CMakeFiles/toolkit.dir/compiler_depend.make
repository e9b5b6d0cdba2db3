# Empty compiler generated dependencies file for toolkit.
# This may be replaced when dependencies are built.
