using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The radar of a conflict: the ground that is fought for, with all who are on it. It takes the minimap's place.</summary>
[PlainTemplate(false)]
public class UI_ConflictRadar : UI_BattleRadar
{
    /// <summary>Metres around the ground.</summary>
    private const float Margin = 10;

    [Optional] public ConflictAreaMarkerController? m_ConflictAreaMarkerController;

    public virtual void SetupUI()
    {
        var area = GetConflictArea();
        Collider[] triggers = area.Exists() ? area.Owner.GetAllBelow<Collider>() : [];
        if (triggers.Length == 0)
        {
            OnNoColliderInSetup();
            return;
        }

        var low = triggers.Select(static trigger => trigger.Bounds.Center - trigger.Bounds.Extents).Aggregate(Vector3.Min);
        var high = triggers.Select(static trigger => trigger.Bounds.Center + trigger.Bounds.Extents).Aggregate(Vector3.Max);
        SetMinimap(DungeonLooks.SpriteOf(SceneManager.instance.CurrentScene?.MapImageName), new(high.X - low.X + 2 * Margin, high.Z - low.Z + 2 * Margin));
        SetMinimapCenterPosition((low + high) / 2);
    }

    public void OnClickNormalRadarButton(bool closeConflictRadar)
    {
        if (closeConflictRadar)
            Close();
        else
            Owner.Active = false;
        if (PacketFlow.TryGetScreen<UI_PlayButtonSystem>(out var buttons))
            buttons.ShowTopRightGroup();
    }

    public void OnClick_PrevFieldEvent()
    {
        if (!SceneManager.instance.ProcessingDungeonAbort && !UI_Exit_Popup.IsShow())
            UI_Exit_Popup.Show();
    }

    protected virtual Area? GetConflictArea() => ConflictManager.instance.CurrentConflictArea;

    protected virtual void OnNoColliderInSetup() => OnClickNormalRadarButton(closeConflictRadar: true);

    /// <summary>Who leaves the ground has the minimap again.</summary>
    protected virtual void OnPlayerIsInConflictArea(bool isPlayerInConflictArea)
    {
        if (!isPlayerInConflictArea)
            OnClickNormalRadarButton(ConflictManager.instance.CurrentConflictStateType is not (E_CONFLICT_EVENT_STATE.PRE_EVENT or E_CONFLICT_EVENT_STATE.IN_PROGRESS));
    }

    protected override void UpdateRadarPosition()
    {
        base.UpdateRadarPosition();
        if (m_ConflictAreaMarkerController.Exists())
            m_ConflictAreaMarkerController.UpdateMarkers();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        WhileAlive.Add(ConflictManager.instance.OnPlayerIsInConflictArea, OnPlayerIsInConflictArea);

        // Who has waited there learns only now which of the bases is fought for.
        WhileAlive.Add(ConflictManager.instance.OnConflictStateChanaged, (_, _) => UpdateRadarPosition());
    }

    protected override void WhenEnabled()
    {
        SetupUI();
        base.WhenEnabled();
    }
}

/// <summary>Stays as long as the holy war's page does.</summary>
[PlainTemplate(false)]
public sealed class UI_ConflictRadar_HolyWar : UI_ConflictRadar
{
    /// <summary>The altars have changed hands; the relics come and go meanwhile.</summary>
    public void UpdateAreaMarker() => m_ConflictAreaMarkerController!.UpdateMarkers();

    /// <summary>Also before the first notice.</summary>
    protected override Area? GetConflictArea() =>
        AreaManager.instance.GetArea((ConflictDataTable.instance.GetHolyWarData()?.AreaIndex ?? 0) % SceneManager.SERVER_SCENEID_BASE_NUMBER);

    protected override void OnPlayerIsInConflictArea(bool isPlayerInConflictArea) { }
}
