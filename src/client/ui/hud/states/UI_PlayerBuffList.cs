/*
 * Shows the player's passive skills in a fixed set of icons that is created once and then reused.
 * On enabling it follows the player's skill collection, or waits for his character to be created
 * if there is none yet. Disabling drops whichever subscription is held.
 */
using Engine;

/// <summary>The icons of the passive effects on the player.</summary>
public sealed class UI_PlayerBuffList : Component
{
    public const int MAX_BUFFCOUNT = 8;

    private readonly List<UI_PlayerBuffListItem> buffListItems = [];
    private readonly Subscriptions m_following = new();

    public UI_PlayerBuffListItem itemTemplate;

    public void OnSkillChanged(PassiveSkillComponentCollection passiveSkills)
    {
        var filled = 0;
        for (var i = 0; i < Math.Min(passiveSkills.Count, MAX_BUFFCOUNT); i++)
        {
            // A skill without an icon takes no slot, so the icons stay packed: icon, none, icon
            // fills slots 0 and 1.
            if (passiveSkills[i].IconName is { Length: > 0 } icon)
                buffListItems[filled++].IconName = icon;
        }
        for (var i = 0; i < buffListItems.Count; i++)
            buffListItems[i].ShowIf(i < filled);
    }

    protected override void WhenCreated()
    {
        while (buffListItems.Count < MAX_BUFFCOUNT)
        {
            buffListItems.Add(itemTemplate.Owner.Copy(Owner).Get<UI_PlayerBuffListItem>()!);
            buffListItems[^1].ShowIf(false);
        }
    }

    protected override void WhenEnabled()
    {
        if (CharacterManager.instance.Player is var player && player.Exists())
            Follow(player);
        else
            m_following.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterCreated);
    }

    protected override void WhenDisabled() => m_following.Clear();

    private void OnCharacterCreated(CharacterObject character)
    {
        if (character.IsPlayer())
            Follow(character);
    }

    private void Follow(CharacterObject player)
    {
        var skills = player.Controllers.PassiveSkillController.Skills;
        // Ends the wait for the character, or an earlier following, so that only one subscription
        // remains.
        m_following.Clear();
        m_following.Add(() => skills.OnSkillChanged += OnSkillChanged, () => skills.OnSkillChanged -= OnSkillChanged);
        // The event reports only later changes, so the present skills are shown by hand.
        OnSkillChanged(skills);
    }
}
