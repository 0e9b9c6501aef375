using Engine;

/// <summary>The banner with the name and state of the area that the player has entered.</summary>
public sealed class UI_GameStart : UIPopupTweenSeq
{
    public Label m_areaName;
    public Label m_areaState;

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
