/*
 * Provides a guild dungeon screen whose map list is empty, never null.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_GuildDungeon : UIBase
{
    public IEnumerable<UI_DungeonPartyRaidItem> MapListItems => [];
}
