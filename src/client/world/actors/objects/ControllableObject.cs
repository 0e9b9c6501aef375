/// <summary>Something that a player boards and drives.</summary>
public partial class ControllableObject : LivingObject
{
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.ControllableObject;
    public override UserTypes UserType => UserTypes.User;
    /// <summary>
    /// Fixed at NONE, so the realm does not depend on who is aboard, although UserType is User.
    /// </summary>
    public override E_REALM Realm => E_REALM.NONE;
}

public partial class ControllableObjectData : LivingObjectData;
