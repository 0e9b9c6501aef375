/// <summary>A fighter without a player.</summary>
public partial class BotObject : LivingObject
{
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Bot;
    public override UserTypes UserType => UserTypes.NonUser;
    /// <summary>
    /// Fixed at NONE, whatever realm the bot's row has, so code that compares realms learns nothing
    /// from the row.
    /// </summary>
    public override E_REALM Realm => E_REALM.NONE;
}

public abstract partial class BotController : NetObjectController;

public partial class BotObjectData : LivingObjectData;
