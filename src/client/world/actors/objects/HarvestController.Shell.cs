public partial class HarvestController : BController;
