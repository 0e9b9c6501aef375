namespace Server;

/// <summary>A square of a map that is fought for.</summary>
/// <param name="reach">From its centre, in metres.</param>
internal sealed class ConquestGround(AreaData area, float reach)
{
    public int Area => area.ID;
    public Pos3D Centre => area.Position.ToPos3D();

    public bool Holds(Actor actor) => MathF.Abs(actor.Position.fX - area.Position.X) <= reach && MathF.Abs(actor.Position.fZ - area.Position.Z) <= reach;
}
