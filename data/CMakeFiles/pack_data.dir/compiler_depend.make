# Empty compiler generated dependencies file for pack_data.
# This may be replaced when dependencies are built.
