namespace Server;

/// <summary>A field is full of monsters that come back. In a town nobody fights.</summary>
internal sealed class FieldRules(Pos3D camp) : HostRules
{
    public override void Open(MapHost host) => host.World.Get<Monsters>().Populate(host);

    public override Pos3D CampOf(PlayerActor actor) => camp;

    public override bool AreEnemies(Actor one, Actor other) => !one.Host.Map.IsTown() && base.AreEnemies(one, other);
}
