using Engine;

/// <summary>The banner with the name and state of the area that the player has entered.</summary>
public sealed class UI_GameStart : UIPopupTweenSeq, IBanner
{
    private const float Seconds = 2, HeightOfTheClock = 38;

    private float m_usualY;

    public Label m_areaName;
    public Label m_areaState;

    public override void OnAwake()
    {
        base.OnAwake();
        m_usualY = rectTransform.Place.Y;
    }

    /// <summary>Shows it for a moment, from the start if it is there already.</summary>
    public void Show(Area area, LivingObject livingObject)
    {
        SetArea(area, livingObject);
        var isBeforeConflict = ConflictManager.instance.CurrentConflictStateType == E_CONFLICT_EVENT_STATE.PRE_EVENT;
        rectTransform.Place = rectTransform.Place with { Y = isBeforeConflict ? m_usualY - HeightOfTheClock : m_usualY };
        PrepareInstantReopen();
        Open();
        CancelTimer(Close);
        After(Seconds, Close);
    }

    public void SetArea(Area area, LivingObject livingObject)
    {
        var realm = SceneManager.instance.IsGenocideDungeonScene() && livingObject is CharacterObject character && character.IsPlayer()
            ? IndunManager.instance.GetGenocideDungeonRealmAsTeam(character)
            : livingObject.Realm;
        var naming = AreaManager.instance.AreaNaming;
        m_areaName.Color = m_areaState.Color = naming.GetColor(area, realm);
        m_areaName.Text = naming.GetName(area);
        m_areaState.Text = $"[{naming.GetStateString(area, realm)}]";
    }
}
