/*
 * Holds what two guild war screens offer to others: a recall popup whose caller may be null, and a
 * conquest gauge whose entries pair an optional area with an alias.
 */
using Engine;

public partial class UI_GuildWarRecallPopup : Component
{
    public CharacterObject? Caller => null;
}

public partial class UI_GuildWarGauge_BaseConquest : Component
{
    public partial class AreaData
    {
        public Area? Area { get; set; }
        public string Alias { get; set; } = "";
    }
}
