using System.Numerics;

/// <summary>A monster of the field.</summary>
public partial class MonsterObject : LivingObject
{
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Monster;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => E_REALM.NONE;
}

/// <summary>What a monster does by itself.</summary>
public partial class MonsterController : BController
{
    /// <summary>Where the present stroll leads.</summary>
    public Vector3 m_idleMoveTargetPos;
}

public partial class MonsterObjectData : LivingObjectData
{
    public MonsterDataRecordBlock.Handle Record { get; set; }
}

