/// <summary>The bots of the current field.</summary>
public partial class BotManager : SingletonBehaviour<BotManager>
{
    public void Clear() { }

    public BotObject? GetBotObject(uint actorId) => null;
}
