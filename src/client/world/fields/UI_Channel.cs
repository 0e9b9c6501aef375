using Engine;

/// <summary>The channels of a field, to choose one.</summary>
[PlainTemplate(false)]
public partial class UI_Channel : UIBase
{
    public void InitializeSelectUI() { }
}

/// <summary>Says that the channel closes soon.</summary>
[PlainTemplate(false)]
public partial class UI_ChannelMove_Popup : UIBase
{
    public void Initialize(bool alarm) { }
}
