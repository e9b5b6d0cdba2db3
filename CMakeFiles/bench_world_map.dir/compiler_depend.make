# Empty compiler generated dependencies file for bench_world_map.
# This may be replaced when dependencies are built.
