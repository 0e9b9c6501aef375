using Engine;

namespace Brask;

/// <summary>Stands on a sound template that may be heard several times at once.</summary>
[Addition]
public sealed class SoundPlayHelper : Component
{
    public SoundRepeatOption m_soundRepeatOption = SoundRepeatOption.Once;

    public SoundRepeatOption SoundRepeatOption => m_soundRepeatOption;
}
