/// <summary>The names of the shader values that the game sets.</summary>
public static class ShaderHash
{
    /// <summary>
    /// These constants are plain names, not hashes, and must match the shaders' own names letter
    /// for letter.
    /// </summary>
    public const string PigmentTexture = "_PigmentTex";
    public const string ArrayIndexTexture = "_ArrayIndexTex";
    public const string TerrainBoundParam = "_TerrainBound_InvSize";
    public const string WindVectorTexture = "_WindVectorTex";
    public const string WindSpeed = "_WindSpeed";
    public const string WindPower = "_WindPower";
    /// <summary>
    /// The constant and the string differ here: shaders know this value as _CrossFadeValue.
    /// </summary>
    public const string CrossFadeFactor = "_CrossFadeValue";
    public const string GlobalTerrainBoundParam = "_GlobalTerrainBound_InvSize";
    public const string Collision = "_Collision";
    public const string FlowSpeed = "_FlowSpeed";
    /// <summary>
    /// Unlike its neighbours, this name has a small letter after the underscore.
    /// </summary>
    public const string FogCubemapOffset = "_fogCubemapOffset";
    public const string ImpactMask = "_ImpactMask";
    public const string LastObject2World = "_LastObject2World";
}
