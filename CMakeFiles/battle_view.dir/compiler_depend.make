# Empty compiler generated dependencies file for battle_view.
# This may be replaced when dependencies are built.
