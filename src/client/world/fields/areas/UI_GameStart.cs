using Engine;

/// <summary>The banner with the name and state of the area that the player has entered.</summary>
public sealed class UI_GameStart : UIPopupTweenSeq, IBanner
{
    private const float Seconds = 2;

    public Label m_areaName;
    public Label m_areaState;

    /// <summary>Shows it for a moment, from the start if it is there already.</summary>
    public void Show(Area area, LivingObject livingObject)
    {
        SetArea(area, livingObject);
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
