# Empty dependencies file for bench_map.
# This may be replaced when dependencies are built.
