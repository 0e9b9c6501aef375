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

public partial class MonsterDataRecordBlock
{
    public struct Handle
    {
        public int OptimalAttackLower { get; init; }
        public int OptimalAttackUpper { get; init; }
        public int OptimalDefenceLower { get; init; }
        public int OptimalDefenceUpper { get; init; }
        public int AttributeOptimalAtkLower { get; init; }
        public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; init; }
    }
}
