/// <summary>A fighter without a player.</summary>
public partial class BotObject : LivingObject;

public partial class BotManager : SingletonBehaviour<BotManager>
{
    /// <summary>
    /// The result can be null, so check it before passing it on or reading from it.
    /// </summary>
    public BotObject? GetBotObject(uint actorId) => null;
}

public abstract partial class BotController : BController
{
    public void SetTargetActor(uint targetActorID) { }
}
