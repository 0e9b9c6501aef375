public partial class BotObject
{
    public Zone? Zone { get; set; }

    /// <summary>
    /// Throws if LivingData holds data of another kind.
    /// </summary>
    public BotObjectData BotData => (BotObjectData)LivingData;

    public RimEffectPropertyAdapter? HitEffectAdapter { get; set; }
}
