namespace Server;

/// <summary>One channel of a field or town. A field is full of monsters that come back; in a town no players fight, and a sanctuary protects its realm.</summary>
internal sealed class FieldRules(int channel, MapPlaces places) : HostRules
{
    /// <summary>From 1.</summary>
    public int Channel => channel;
    public MapPlaces Places => places;

    /// <summary>Longer than anything there rests, or one would find chests full and bosses alive again by going away.</summary>
    public override TimeSpan Afterlife => TimeSpan.FromMinutes(10);

    /// <summary>Only against a boss.</summary>
    public override int? SecondsBetweenCalls(PlayerActor caller) => FieldBosses.HasEnemyBoss(caller) ? Summons.SecondsBetweenFieldCalls : null;

    public override void Open(MapHost host)
    {
        host.World.Get<Monsters>().Populate(host);
        Guard.PostAll(host);
    }

    public override Pos3D CampOf(PlayerActor actor) => places.CampOf(actor.Realm);

    public override Pos3D RevivePointOf(PlayerActor actor) => places.RevivePointNear(actor.Position, actor.Realm);

    public override int SecondsToStandUp(CharacterActor fallen) => Conflicts.ConflictOn(fallen.Host)?.SecondsToStandUp(fallen) ?? 0;

    public override E_RESULT CheckRevival(PlayerActor actor) =>
        Conflicts.ConflictOn(actor.Host) is { } conflict && conflict.IsWaiting(actor) ? E_RESULT.FAILED_PROHIBIT : E_RESULT.SUCCESSED;

    public override bool AreEnemies(Actor one, Actor other)
    {
        var isPeace = one.Host.Map.IsTown() || (one is not Monster && other is not Monster && (IsIntruder(one) || IsProtected(other)));
        return !isPeace && !Conflicts.IsOutsider(one, other) && base.AreEnemies(one, other)
            && !(one.Host.Map.AllowPKMode && (IsCharacter(one) || one is Bot { Master: not null }) && IsCharacter(other) && !(IsAtWar(one) && IsAtWar(other)));

        // A companion spares whom its master spares.
        static bool IsCharacter(Actor actor) => actor is CharacterActor or Vehicle;
        static bool IsAtWar(Actor actor) => Revenges.IsAtWar(actor as CharacterActor ?? actor.Controller!);
        static (AreaStateTypes, bool IsOwn) Around(Actor actor) =>
            actor.Controller is { } player && Areas.Around(player) is var (state, realm) ? (state, realm == actor.Realm) : default;

        // As the clients have it: who stands in his own sanctuary may strike out of it.
        static bool IsIntruder(Actor actor) => Around(actor) is (AreaStateTypes.Sanctuary, IsOwn: false);
        static bool IsProtected(Actor actor) => Around(actor) is (AreaStateTypes.Safety, _) or (AreaStateTypes.Sanctuary, IsOwn: true);
    }
}
