# Empty compiler generated dependencies file for bench_tower.
# This may be replaced when dependencies are built.
