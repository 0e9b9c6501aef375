using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps walking agents from standing in others. Only those on their way make room, sideways, so that they get past;
/// nobody is pushed who stands, and nobody is kept from a goal that another one stands on.
/// </summary>
internal sealed class Crowd
{
    private readonly List<NavigationAgent> row = [];

    public void Part(List<NavigationAgent> agents, float seconds)
    {
        row.Clear();
        var widest = 0f;
        foreach (var agent in agents)
        {
            if (agent.Radius <= 0 || !agent.IsOnMesh)
                continue;

            row.Add(agent);
            widest = MathF.Max(widest, agent.Radius);
        }

        // From left to right over the map, so that only neighbours are compared.
        row.Sort(static (one, other) => one.Position.X.CompareTo(other.Position.X));
        for (var i = 0; i < row.Count; i++)
        {
            var agent = row[i];
            var end = agent.Position.X + agent.Radius + widest;
            for (var j = i + 1; j < row.Count && row[j].Position.X < end; j++)
                Part(agent, row[j], seconds);
        }
    }

    private static void Part(NavigationAgent one, NavigationAgent other, float seconds)
    {
        var between = other.Position - one.Position;
        var room = one.Radius + other.Radius;
        var isAbove = MathF.Abs(between.Y) > MathF.Max(one.Height, other.Height);
        between.Y = 0;
        var distance = between.Length();
        if (distance >= room || isAbove)
            return;

        var (oneYields, otherYields) = (Yields(one, other, room), Yields(other, one, room));
        var overlap = (room - distance) * (oneYields && otherYields ? 0.5f : 1);
        var away = distance > 0.001f ? between / distance : Vector3.UnitX;
        if (oneYields)
            StepAside(one, -away, overlap, seconds);
        if (otherYields)
            StepAside(other, away, overlap, seconds);
    }

    private static bool Yields(NavigationAgent agent, NavigationAgent other, float room) =>
        agent.Yields && (!other.IsWalking || agent.Priority >= other.Priority)
        && Vector3.Distance(agent.Destination, other.Position) > room;

    private static void StepAside(NavigationAgent agent, Vector3 away, float overlap, float seconds)
    {
        var aside = new Vector3(away.Z, 0, -away.X);
        if (Vector3.Dot(aside, agent.Destination - agent.Position) < 0)
            aside = -aside;
        agent.Move((away + aside) * MathF.Min(overlap, agent.Speed * seconds));
    }
}
