/*
 * Fits a raid's minimap to the box around all triggers of one area; derived radars call ShowLair
 * with their margin.
 */
using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;

/// <summary>The radar of a raid: area 2 of its map.</summary>
public abstract class RaidRadar : UI_BattleRadar
{
    private const int LairArea = 2;

    /// <param name="margin">In metres, on each side.</param>
    protected void ShowLair(float margin)
    {
        var area = AreaManager.instance.GetArea(LairArea);
        Collider[] triggers = area.Exists() ? area.Owner.GetAllBelow<Collider>() : [];
        // Aggregate would throw on an empty list; the minimap stays as it was.
        if (triggers.Length == 0)
        {
            Log.Warning($"The raid's map has no area {LairArea} with a trigger.");
            return;
        }

        var low = triggers.Select(static trigger => trigger.Bounds.Center - trigger.Bounds.Extents).Aggregate(Vector3.Min);
        var high = triggers.Select(static trigger => trigger.Bounds.Center + trigger.Bounds.Extents).Aggregate(Vector3.Max);
        // Triggers from X 10 to 50 with a margin of 5 give a width of 50. Height plays no part.
        SetNonScaledMinimap(DungeonLooks.SpriteOf(SceneManager.instance.CurrentScene?.MapImageName), new(high.X - low.X + 2 * margin, high.Z - low.Z + 2 * margin));
        SetNonScaledMinimapCenterPosition((low + high) / 2);
    }
}
