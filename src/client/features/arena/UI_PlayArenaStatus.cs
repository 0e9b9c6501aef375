/*
 * Keeps the health of two fighters and the remaining time on screen during a duel.
 * UI_PlayArenaStatus binds both fighters at the start and then acts only in frames where the whole
 * second changes, when it also binds the opponent again. Each UI_ArenaFighterStatus redraws its
 * gauge from listeners on the health and maximum health of its data, and removes them when it is
 * bound to other data or destroyed.
 */
using Engine;

/// <summary>Both fighters' health over a duel, and the time that is left.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayArenaStatus : UIBase
{
    private const int LastSeconds = 60;

    private int m_ShownSeconds = -1;

    /// <summary>The player, then his opponent.</summary>
    public UI_ArenaFighterStatus[] m_statusArray = [];
    public Label m_timer;

    /// <summary>The look of the last minute.</summary>
    public TweenTextColor m_tweenTextColor;
    public SceneObject m_Icon_Arena;

    private static ColosseumManager Match => ColosseumManager.instance;

    protected override void WhenStarted()
    {
        m_statusArray[0].Bind(CharacterManager.instance.Player);
        m_statusArray[1].Bind(Match.ArenaPvpModeController.EnemyCharacter);
    }

    protected override void EachFrame()
    {
        // Outside play -1 stands in for the time and hides the timer. The cast drops any fraction,
        // so 59.9 reads 00:59.
        var seconds = Match.IsPlaying ? (int)Match.RemainSeconds : -1;
        if (seconds == m_ShownSeconds)
            return;

        m_ShownSeconds = seconds;
        // He is made anew when he comes back after a lost connection.
        if (Match.ArenaPvpModeController.EnemyCharacter is var enemy && enemy.Exists())
            m_statusArray[1].Bind(enemy);
        m_timer.Owner.Active = seconds >= 0;
        // The last minute includes 60 itself, so its look begins when the timer reads 01:00.
        m_Icon_Arena.Active = m_tweenTextColor.Enabled = seconds is >= 0 and <= LastSeconds;
        if (seconds >= 0)
            m_timer.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }
}

/// <summary>One fighter's name and health.</summary>
public sealed class UI_ArenaFighterStatus : BComponent
{
    private CharacterObjectData? m_Data;
    private bool m_IsPlayer;

    public UI_GaugeSimple m_hpGauge;
    public Image m_icon;
    public Label m_levelAndID;
    public Label m_title;

    /// <summary>Appears with his defeat.</summary>
    public SceneObject m_loseEffect;

    public void Bind(CharacterObject? character)
    {
        Owner.Active = character.Exists();
        // The same data already has its listeners. Leaving here keeps them from being added again
        // each time the opponent is rebound.
        if (!character.Exists() || character.CharacterData == m_Data)
            return;

        // Has to come before m_Data is replaced, or the former data would keep calling this slot.
        Release();
        var data = m_Data = character.CharacterData;
        m_IsPlayer = character.IsPlayer();
        m_levelAndID.Text = $"<color=#94E200FF>Lv{data.Level} </color>{data.CharacterNick}";
        (m_title.Text, m_title.Color) = (data.CharacterTitleData?.Name ?? "", data.CharacterTitleData?.NameColor ?? Color.White);
        m_icon.Sprite = UtilCode.GetIconByCharacterClassEmblem(data.CharacterTableIndex);
        data.Health.AddListenerDelegate(OnHealthChanged, getValue: true);
        data.MaxHealth.AddListenerDelegate(OnMaxHealthChanged, getValue: true);
    }

    protected override void WhenDestroyed()
    {
        // The warning belongs to the screen and would outlast this slot, so the player's slot
        // takes it back, if the manager still exists.
        if (m_IsPlayer && UIManager.instance.Exists())
            UIManager.instance.ScreenWarning.Unlock(ScreenWarningTypes.LowHeath);
        Release();
    }

    /// <summary>The character itself may be gone by now.</summary>
    private void Release()
    {
        m_Data?.Health.RemoveListenerDelegate(OnHealthChanged);
        m_Data?.MaxHealth.RemoveListenerDelegate(OnMaxHealthChanged);
    }

    private void OnHealthChanged(float health, ParameterType parameter)
    {
        // Runs before CurValue is overwritten, because the check compares the new health with the
        // old value still in the gauge.
        if (m_IsPlayer)
            WarnOfLowHealth(health);
        m_hpGauge.CurValue = (int)health;
        m_hpGauge.UpdateView();
        m_loseEffect.Active = health <= 0;
    }

    private void OnMaxHealthChanged(float maxHealth, ParameterType parameter)
    {
        m_hpGauge.MaxValue = (int)maxHealth;
        m_hpGauge.UpdateView();
    }

    /// <summary>A single heavy blow leaves the warning as it is: it has one of its own.</summary>
    private void WarnOfLowHealth(float health)
    {
        var (config, max) = (ClientConfigDataTable.instance, m_hpGauge.MaxValue);
        // Until a maximum has come in there is nothing to measure the health against.
        if (max <= 0)
            return;
        // Both settings are percentages of the maximum. With a low limit of 20 and a maximum of
        // 1000, a health of 199 locks the warning and 200 doesn't. With a damage limit of 30, a
        // fall from 900 to 500 exceeds 300 and changes nothing, while one from 900 to 700 unlocks
        // it.
        if (health / max < config.FindIntValue("CrisisConditionLowHP", 0) / 100f)
            UIManager.instance.ScreenWarning.Lock(ScreenWarningTypes.LowHeath);
        else if (m_hpGauge.CurValue - health <= config.FindIntValue("CrisisConditionDamageOver", 100) / 100f * max)
            UIManager.instance.ScreenWarning.Unlock(ScreenWarningTypes.LowHeath);
    }
}
