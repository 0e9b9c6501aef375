/*
 * Keeps a list of status rows for other players' characters in a field, one for each accepted
 * AddCharacter call until RemoveCharacter takes it away. All rows share m_isOn, which says whether
 * names show; a press on any row toggles it for all, and a timer turns it off again. At the start
 * the whole list moves to the position set for the current scene type.
 */
using System.Numerics;
using Engine;

/// <summary>A row for each other player's character that it is given in a field. A tap shows their names for a moment.</summary>
[PlainTemplate(false)]
public sealed class UI_PartyStatus : UIBase
{
    /// <summary>Where the rows stand in one type of scene.</summary>
    [Record]
    public sealed class UiPosition
    {
        public SceneData.SceneType Type;
        public Vector3 Position;
    }

    private const float NameSeconds = 2;

    public SceneObject m_partyStatusGrid;
    public UI_PartyStatusItem m_partyStatusItemPrefab;
    public UiPosition[] m_positions = [];

    private readonly List<UI_PartyStatusItem> m_partyStatusItems = [];
    private bool m_isOn;

    public void AddCharacter(CharacterObject character)
    {
        if (!SceneManager.instance.IsTypedScene(SceneData.SceneType.Field) || character.CharacterType != CharacterTypes.NetPlayer)
            return;

        var row = m_partyStatusItemPrefab.Owner.Copy(m_partyStatusGrid).Get<UI_PartyStatusItem>()!;
        row.SetActiveObject(true);
        row.SetData(character);
        // A row added while the names are showing starts with its name visible, like the rest.
        row.NameArea.ShowIf(m_isOn);
        row.ButtonPlayerStatus.OnClick.Add(ToggleNameAreas);
        m_partyStatusItems.Add(row);
    }

    public void RemoveCharacter(CharacterObject character)
    {
        // An unknown character, such as one that AddCharacter turned away, ends here without
        // effect.
        if (m_partyStatusItems.Find(row => row.Character == character) is var found && !found.Exists())
            return;

        m_partyStatusItems.Remove(found);
        found.DestroyOwnObject();
    }

    public void ToggleNameAreas()
    {
        m_isOn = !m_isOn;
        foreach (var row in m_partyStatusItems)
            row.NameArea.ShowIf(m_isOn);
        // Drops the timer of an earlier press. Without this, names turned on at second 0 and off
        // at second 1 would come back at second 2, because the timer also toggles.
        CancelTimers();
        if (m_isOn)
            After(NameSeconds, ToggleNameAreas);
    }

    protected override void WhenStarted()
    {
        // If no entry fits the scene, the rows stay where they are. Only X and Y are used.
        if (m_positions.FirstOrDefault(place => SceneManager.instance.IsTypedScene(place.Type)) is { Position: var position })
            rectTransform.Place = new(position.X, position.Y);
    }
}
