using Engine;

/// <summary>The heights of a map's ground.</summary>
public abstract partial class TerrainHeightData : DataAsset;
