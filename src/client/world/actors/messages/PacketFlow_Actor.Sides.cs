// Parties, squads and sides.
public static partial class PacketFlow_Actor
{
    /// <summary>
    /// Sets the same three values as RefreshLivingObject does from a full record.
    /// </summary>
    public static void SC_ActorPartyKeySync(SC_ActorPartyKeySync notice)
    {
        if (TryGetActor(notice.actorId, out LivingObject? actor))
            actor.SetPartyInfos(notice.partyKey, notice.squadType, notice.squadKey);
    }

    /// <summary>
    /// Changes squads only and leaves the party key alone. A member who is not known here is
    /// skipped, and the others still get their keys.
    /// </summary>
    public static void SC_ActorsSquadKeySync(SC_ActorsSquadKeySync notice)
    {
        foreach (var member in notice.syncInfoVec)
        {
            if (TryGetActor(member.actorId, out LivingObject? actor))
                actor.SetSquadKey(member.squadType, member.squadKey);
        }
    }

    public static void SC_ActorIffChange(SC_ActorIffChange notice)
    {
        if (TryGetActor(notice.actorId, out LivingObject? actor))
            actor.SetIdFriendFoe(notice.idFriendOrFoe);
    }
}
