using Engine;

// The palette unfolds colour by colour, and flickers, ever slower, before a colour is drawn.
public sealed partial class UI_HairColor_DYE
{
    private eDirectType m_directState;
    private float m_directStartTime, m_directPaletteCheckTime;

    /// <summary>A dye was used, and the server has not said which colour it gave, nor refused it.</summary>
    private bool m_isColorAwaited;

    /// <summary>Seconds from step to step.</summary>
    public float m_directInterval = 0.025f;

    /// <summary>How many times longer the last step of the flicker takes than the first.</summary>
    public float m_directRandomIntervalIntensity = 10;
    public float m_directRandomTatalTime = 3;

    protected override void EachFrame()
    {
        switch (m_directState)
        {
            case eDirectType.eOpen when IsTime(m_directInterval):
                UnfoldOne();
                break;
            case eDirectType.eRandom:
                Flicker(Clock.UnscaledTime - m_directStartTime);
                break;
            case eDirectType.eFix when Clock.UnscaledTime - m_directStartTime > LongestWait:
                GiveUpUse();
                break;
        }
    }

    private bool IsTime(float interval)
    {
        if (Clock.UnscaledTime - m_directPaletteCheckTime < interval)
            return false;

        m_directPaletteCheckTime = Clock.UnscaledTime;
        return true;
    }

    private void StartOpening()
    {
        m_scrollPalette.SetData<DyeColor>([]);
        m_directState = eDirectType.eOpen;
    }

    private void UnfoldOne()
    {
        var shown = m_scrollPalette.ItemCount;
        if (shown == m_colors.Count)
        {
            m_directState = eDirectType.eNone;
            return;
        }

        m_scrollPalette.SetData(m_colors.Take(shown + 1));
        PlayEffect(m_colors[shown], static slot => slot.m_EffectOpen);
    }

    private void StartRandomDirect()
    {
        if (!IsIdle || m_colors.Count == 0)
            return;

        (m_directState, m_directStartTime) = (eDirectType.eRandom, Clock.UnscaledTime);
        foreach (var color in m_colors)
            color.IsCovered = false;
    }

    private void Flicker(float elapsed)
    {
        var slowness = Math.Clamp(elapsed / m_directRandomTatalTime, 0, 1);
        if (!IsTime(float.Lerp(m_directInterval, m_directInterval * m_directRandomIntervalIntensity, slowness)))
            return;

        if (elapsed > m_directRandomTatalTime)
        {
            UseItem(0);
            return;
        }

        var color = m_colors[UtilCode.GetRandom(0, m_colors.Count)];
        SelectedColor(color);
        m_scrollPalette.UpdateRect(true);
        PlayEffect(color, static slot => slot.m_EffectRandom);
    }

    /// <summary>From its start, also while it plays; nowhere when the colour is out of view.</summary>
    private void PlayEffect(DyeColor? color, Func<UI_HairColorDyeSlot, SceneObject> effectOf)
    {
        foreach (var slot in m_scrollPalette.GetItems<UI_HairColorDyeSlot>())
        {
            if (!slot.Exists() || color is null || slot.Color != color)
                continue;

            var effect = effectOf(slot);
            effect.Active = false;
            effect.Active = true;
        }
    }
}
