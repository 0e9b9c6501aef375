public partial class DimensionRaidManager
{
    public sealed partial record RaidContext
    {
        public EnterModes EnterMode { get; set; }
        public int ReviveCount => 0;
        public int MaxFreeReviveCount => 0;
        public int MaxReviveCount => 0;
        public int ReviveCost => 0;
        public float RemainSeconds => 0;
    }

    public partial class ClearInfo
    {
        /// <summary>
        /// The group fills the upper 32 bits and the stage the lower ones: group 2, stage 3 gives
        /// 8589934595. The cast comes before the shift, as shifting an int by 32 leaves it
        /// unchanged.
        /// </summary>
        public static long MakeKey(int stageGroup, int stage) => ((long)stageGroup << 32) + stage;
    }
}
