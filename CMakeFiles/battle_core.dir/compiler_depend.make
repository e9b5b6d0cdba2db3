# Empty compiler generated dependencies file for battle_core.
# This may be replaced when dependencies are built.
