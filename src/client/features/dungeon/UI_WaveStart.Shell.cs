public partial class UI_WaveStart
{
    /// <summary>
    /// Static, so the caller passes a count without holding an instance.
    /// </summary>
    public static void ShowWaveCount(int count) { }
}
