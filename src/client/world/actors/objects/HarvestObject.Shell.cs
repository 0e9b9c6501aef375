public partial class HarvestObject : LivingObject
{
    public override UserTypes UserType => UserTypes.NonUser;

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Harvest;

    public override E_REALM Realm => E_REALM.NONE;

    public override long GuildNumber => 0;

    public bool EnteredPlayer => false;

    /// <summary>
    /// Answers false whatever the state, in keeping with EnteredPlayer, which reports no player
    /// either.
    /// </summary>
    public bool CanGathering() => false;
}
