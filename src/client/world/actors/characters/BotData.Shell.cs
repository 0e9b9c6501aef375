public partial class BotData;
