using System.Numerics;

public partial class MonsterObject : LivingObject
{
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Monster;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => E_REALM.NONE;
}

/// <summary>Makes the monsters of the current field and knows them by their number on the map.</summary>
public partial class MonsterManager : SingletonBehaviour<MonsterManager>
{
    public Dictionary<uint, MonsterObject> MonstersByFieldObjectID { get; } = [];
}

public partial class MonsterController : BController
{
    /// <summary>Where the present stroll leads.</summary>
    public Vector3 m_idleMoveTargetPos;
}
