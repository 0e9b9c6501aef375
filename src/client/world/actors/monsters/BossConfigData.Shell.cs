public partial class BossConfigData
{
    public float CameraDistance { get; set; }

    public float CameraHeightOffset { get; set; }

    public float CameraLookAtHeightOffset { get; set; }

    public float CloseRangeDistance { get; set; }

    public float DistanceFactorInCloseRange { get; set; }

    public float HeightDistanceFactorInCloseRange { get; set; }

    public float DamageEffectOffset { get; set; }

    /// <summary>
    /// Like the values above, this stays 0 in the fresh row that GetOrDefault returns, so readers
    /// must cope with 0.
    /// </summary>
    public int HpLineCount { get; set; }
}
