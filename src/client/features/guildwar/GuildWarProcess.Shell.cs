public partial class GuildWarProcess
{
    public enum ConquestSide
    {
        /// <summary>
        /// Being 0, it is what a side reads as until one is set.
        /// </summary>
        None = 0,
        Neutral = 1,
        Ally = 2,
        Enemy = 3,
    }
}
