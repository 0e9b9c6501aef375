public partial class BotManager
{
    /// <summary>
    /// Creates nothing and gives null, so Bots gains no entry from it.
    /// </summary>
    public BotObject? CreateBotObject(uint actorId, BotData botData) => null;

    public void Remove(uint actorId) { }

    public void NotifyActorDead(LivingObject actor) { }

    public List<BotObject> Bots { get; } = [];
}
