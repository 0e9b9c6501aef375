public partial class HumanoidBotController : BotController;
