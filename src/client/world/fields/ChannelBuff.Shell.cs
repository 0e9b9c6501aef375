/*
 * Answers lookups of channel buffs by buff index, where callers must be ready for null.
 */
using Engine;

public partial class ChannelBuffData;

public partial class ChannelBuffDataTable : Singleton<ChannelBuffDataTable>, ITable
{
    public void LoadPool() { }

    public ChannelBuffData? FindDataByBuffIndex(int index) => null;
}

[PlainTemplate(false)]
public partial class UI_ChannelBuffPlayerState : UIBase
{
    public void UpdateChannelBuff() { }
}
