/*
 * Checks how records and whole messages are laid out on the wire, and a few rules of the records
 * themselves. Bytes and Read call the same Serialize method with a writer or a reader, so one
 * method decides both directions. Sizes holds bare records without a message around them, while
 * Frames holds complete messages as Wire.Frame builds them. The remaining tests cover limits,
 * fields that are left out, comparison, cloning and prices.
 */
namespace Tests.Net;

public class RecordTests
{
    /// <summary>The size of each record with nothing in its lists and texts.</summary>
    public static TheoryData<int, byte[]> Sizes => new()
    {
        { 14, Bytes(new UserInfo()) },
        { 29, Bytes(new UserCharacterInfo()) },
        { 87, Bytes(new UserInfoSummaryLive()) },
        { 364, Bytes(new StatusList()) },
        { 13, Bytes(new StateInfo()) },
        { 39, Bytes(new SkillPreset()) },
        { 63, Bytes(new SkillPreset { enhanceActiveSkillArrCount = 2, enhancePassiveSkillArrCount = 1 }) },
        { 39, Bytes(new SkillPreset { enhanceActiveSkillArrCount = -1 }) },
        { 228, Bytes(new Share.CharacterPreset()) },
        { 5, Bytes(new BindPreset()) },
        { 12, Bytes(new WingCollectioninfo()) },
        { 12, Bytes(new WeeksPackageInfo()) },
        { 12, Bytes(new VoiceInfo()) },
        { 9, Bytes(new AttributeCollectionInfo()) },
        { 616, Bytes(new ClientHostEntryInfo()) },
        { 24, Bytes(new HostChannelInfo()) },
        { 42, Bytes(new HostPlayerContextGuildDungeon()) },
        { 40, Bytes(new TowerPlayerData { charNick = "Ann" }) },
        { 5, Bytes(new TowerFloor()) },
        { 9, Bytes(new BaseConquestStat()) },
        { 1, Bytes(new InvenItem { itemSerial = 5 }) },
        { 46, Bytes(new ChatSender()) },
        { 9, Bytes(new ChatReceiver { type = ChatReceiverType.GUILD, subId = 1, name = "Ann" }) },
        { 11, Bytes(new ChatReceiver { type = ChatReceiverType.FIELD, name = "Ann" }) },
        { 17, Bytes(new ChatReceiver { type = ChatReceiverType.WHISPER, name = "Ann" }) },
        { 4, Bytes(new ChatMessage { textIndex = 1 }) },
        { 14, Bytes(new ChatMessage { contentType = ChatMessageContentType.TBL_TEXT, arguments = [new() { name = "x", intValue = 7 }], content = "y" }) },
        { 20, Bytes(new ChatLinkObject { name = "integer", intValue = 7 }) },
    };

    /// <summary>
    /// The counts decide the size, not the lists: a SkillPreset with counts of 2 and 1 grows from
    /// 39 to 63 bytes although its lists are unset, and a count of -1 writes as much as 0. The type
    /// can matter too. An InvenItem of the default type is one byte, so its serial is not sent, and
    /// the name "Ann" gives a ChatReceiver of 9, 11 or 17 bytes.
    /// </summary>
    [Theory]
    [MemberData(nameof(Sizes))]
    public void A_record_has_its_size_on_the_wire(int size, byte[] bytes) => Assert.Equal(size, bytes.Length);

    /// <summary>
    /// A frame starts with its full size in four bytes and its kind in two. The first row shows the
    /// sum: 6 in front, 4 for the count and 3 × 8 for the records make 34, or 22 in hex. In the
    /// relay dataLen rules, so the fourth byte of data stays behind.
    /// </summary>
    public static TheoryData<string, Packet> Frames => new()
    {
        {
            "22 00 00 00 C7 56 03 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00 05 00 00 00 06 00 00 00",
            new CS_SealedItemOpenMulti
            {
                useItemVec = [new() { itemSerial = 1, useCount = 2 }, new() { itemSerial = 3, useCount = 4 }, new() { itemSerial = 5, useCount = 6 }],
            }
        },
        {
            "13 00 00 00 E5 5D 03 00 00 80 3F 00 00 00 40 00 00 40 40",
            new CS_HostActionCmd { actionCmd = HostActionCmd.WARNING_AREA, actionPos = new Pos3D(1, 2, 3) }
        },
        { "0B 00 00 00 E7 5D 03 00 07 08 09", new CS_RelayAll { dataLen = 3, data = [7, 8, 9, 10] } },
        // A moonstone has its enchantment in front of the options, unlike all other items.
        {
            "4E 00 00 00 F0 55 00 01 00 00 00 15 07 00 00 00 08 00 00 00 00 00 00 00 09 00 00 00 01 00 00 00 00 00 01 "
            + "03 00 00 00 04 00 00 00 00 00 00 00 05 06 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 "
            + "02 00 00 00 00 00",
            new SC_InvenItem
            {
                nCnt = 1,
                pInvenItem =
                [
                    new()
                    {
                        // The small distinct values make the fields easy to find in the expected
                        // bytes. The six options take four bytes apiece, the six bonus options at
                        // the end one apiece.
                        itemType = E_ITEM_TYPE.MOONSTONE, itemSerial = 7, ownerCharNo = 8, dwItemIndex = 9, wStackCnt = 1, isLock = true,
                        nLv = 3, i64Exp = 4, magicEnchantLv = 5, pOptionIndex = [6, 0, 0, 0, 0, 0], bonusOptions = [2, 0, 0, 0, 0, 0],
                    },
                ],
            }
        },
    };

    [Theory]
    [MemberData(nameof(Frames))]
    public void A_message_lays_its_records_out_in_order(string expected, Packet packet) =>
        Assert.Equal(expected, Wire.Text(Wire.Frame(packet)));

    [Fact]
    public void A_relay_carries_no_more_than_its_limit()
    {
        // A length above the limit is cut down and the frame still goes out; it is not refused.
        CS_RelayAll relay = new() { dataLen = 20000, data = new byte[20000] };
        Assert.Equal(Packet.GetHeaderSize() + sizeof(ushort) + CS_RelayAll.DATALEN_MAX, Wire.Frame(relay).Length);
    }

    [Fact]
    public void More_records_than_the_frame_can_hold_are_refused()
    {
        var frame = Wire.Frame(new SC_InvenItem());
        // An empty list ends the frame with its four-byte count. Changing the highest byte turns 0
        // into 0x7F000000, over two billion records with no bytes behind them.
        frame[^1] = 0x7F;
        Assert.Throws<InvalidDataException>(() => PacketMaker.Deserialize<SC_InvenItem>(frame));
    }

    [Fact]
    public void What_an_item_does_not_carry_is_there_and_zero()
    {
        InvenItem item = new() { itemType = E_ITEM_TYPE.USE, nLv = 30 };
        var read = Read<InvenItem>(Bytes(item));

        // The level of 30 is not sent for this type, and reading gives 1 instead of zero.
        Assert.Equal(1, read.nLv);
        // The arrays come back at full length rather than null, so code that indexes them works
        // for an item that carries none of them.
        Assert.Equal([6, 6, 5, 3, 4], new[]
        {
            read.pOptionIndex.Length, read.bonusOptions.Length, read.soulStoneSocketArr.Length, read.polishOptionIndex.Length,
            read.lvOptionIndex.Length,
        });
    }

    [Fact]
    public void A_skill_preset_ignores_lists_that_the_other_leaves_out()
    {
        SkillPreset stored = new() { charSlotSkillArr = [new() { index = 1 }, default, default, default] };
        // The comparison is not symmetric. A list that is null in the argument is skipped, but a
        // list that is null in the receiver still counts as a difference, as the next line shows.
        Assert.True(stored.Equals(new SkillPreset()));
        Assert.False(new SkillPreset().Equals(stored));

        var copy = stored.Clone();
        Assert.True(stored.Equals(copy));
        // If the copy shared its array with the stored preset, this change would show in both and
        // they would still be equal.
        copy.charSlotSkillArr![0].index = 2;
        Assert.False(stored.Equals(copy));
    }

    /// <summary>
    /// The price index is the number of prices minus the tickets left: 3 tickets give index 0 and 1
    /// ticket gives index 2. With 0 or 4 tickets the index would be 3 or -1, outside the list, and
    /// there is no price.
    /// </summary>
    [Theory]
    [InlineData(3, 10)]
    [InlineData(1, 30)]
    [InlineData(0, null)]
    [InlineData(4, null)]
    public void The_next_entry_costs_by_the_tickets_left(int tickets, int? price)
    {
        WeekdayDungeonEntryRule rule = new() { todayEntryPrices = [new() { price = 10 }, new() { price = 20 }, new() { price = 30 }] };
        Assert.Equal(price, rule.GetPrice(true, tickets)?.price);
    }

    private static T Read<T>(byte[] bytes) where T : struct, ISerializer<T>
    {
        // Serialize fills this local in place. T is a struct, so calling it on a copy would lose
        // what was read.
        T record = new();
        record.Serialize(new SerializerReader(bytes));
        return record;
    }

    private static byte[] Bytes<T>(T record) where T : struct, ISerializer<T>
    {
        // This is scratch space that a record has to fit into; the largest in the table takes 616
        // bytes. The range at the end copies out just the part that was written.
        var buffer = new byte[1024];
        SerializerWriter writer = new(buffer);
        record.Serialize(writer);
        return buffer[..writer.GetOffset()];
    }
}
