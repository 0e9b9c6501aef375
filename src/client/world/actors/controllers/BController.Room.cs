using System.Numerics;
using Engine;

// Comrades who fight the same enemy stand around it, and not in each other.
public abstract partial class BController
{
    private const float Elbow = 1.3f, Depth = 2 * Elbow, Arrival = 0.3f, SecondsToGo = 1.5f, SecondsToStay = 3;

    private Vector3 m_room;
    private float m_roomUntil, m_staysUntil;

    /// <summary>Where he goes before he fights on; null when he may stay.</summary>
    protected Vector3? FindRoomToTake()
    {
        // Once there he does not come back to it: he would run to and fro between it and an enemy out of his reach.
        if (Vector3.Distance(Owner.Position, m_room) <= Arrival)
            m_roomUntil = 0;
        return Clock.Time < m_roomUntil ? m_room : null;
    }

    /// <summary>Whether he has to go somewhere else before he fights on.</summary>
    protected bool MustMakeRoom(LivingObject enemy)
    {
        if (Clock.Time < m_staysUntil)
            return false;

        m_staysUntil = Clock.Time + SecondsToStay;
        if (FindBetterPlace(enemy) is not { } room)
            return false;
        (m_room, m_roomUntil) = (room, Clock.Time + SecondsToGo);
        return true;
    }

    /// <summary>He makes room for a comrade on the same side of the enemy. Of two it is the one with the higher id.</summary>
    protected virtual Vector3? FindBetterPlace(LivingObject enemy) => IsTaken(Owner.Position, enemy, m_Owner.ActorID) ? FindRoomAround(enemy) : null;

    /// <summary>Out of a body that has appeared where he stands.</summary>
    public void StepOutOf(LivingObject body)
    {
        var way = (Owner.Position - body.Owner.Position) with { Y = 0 };
        if (way.Length() >= body.ColliderRadius)
            return;

        var side = way == Vector3.Zero ? body.Owner.Forward : Vector3.Normalize(way);
        var edge = body.Owner.Position + side * (body.ColliderRadius + m_colliderRadius + MIN_DIST_BETWEEN_NOBJECT);
        if (UtilCode.Object3D.SamplePosition(edge, out var place, Elbow))
            API_Warp(place, Angles.Of(Angles.Looking(-side)));
    }

    /// <summary>The nearest free place as far from the enemy as he is now, on alternating sides.</summary>
    private Vector3? FindRoomAround(LivingObject enemy)
    {
        var way = (Owner.Position - enemy.Owner.Position) with { Y = 0 };
        var step = Elbow / MathF.Max(way.Length(), Elbow) * Angles.ToDegrees;
        for (var turn = step; turn <= 180; turn = turn > 0 ? -turn : step - turn)
        {
            if (UtilCode.Object3D.SamplePosition(enemy.Owner.Position + way.Turned(Vector3.UnitY, turn), out var place, Elbow) && !IsTaken(place, enemy, uint.MaxValue))
                return place;
        }
        return null;
    }

    /// <summary>Whether a comrade stands there, or a little nearer to the enemy or farther from it: seen from behind they would hide each other.</summary>
    private bool IsTaken(Vector3 place, LivingObject enemy, uint belowId)
    {
        var way = (place - enemy.Owner.Position) with { Y = 0 };
        var distance = way.Length();
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (Stands(character))
                return true;
        }
        foreach (var bot in BotManager.instance.BotList)
        {
            if (Stands(bot))
                return true;
        }
        return false;

        bool Stands(LivingObject other) => other != m_Owner && other.ActorID < belowId && IsBeside((other.Owner.Position - enemy.Owner.Position) with { Y = 0 })
            && !LivingObject.IsNullOrDie(other) && m_Owner.Controllers.BattleStateController.IsFriendRelationWith(other);

        bool IsBeside(Vector3 other) => MathF.Abs(other.Length() - distance) < Depth
            && Vector3.DistanceSquared(Vector3.Normalize(other) * distance, way) < Elbow * Elbow / 2;
    }
}
